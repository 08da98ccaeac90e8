"""What the compiler's own parser tells of C++ headers, for tools/describe."""
import functools
import os
import re
import subprocess
import sys

import clang.cindex as ci

VERSION = re.search(r'\d+', ci.conf.get_filename())[0]  # the one that the binding is made for
COMPILER = f'clang++-{VERSION}'
ci.Config.set_library_file(f'/usr/lib/llvm-{VERSION}/lib/libclang-{VERSION}.so.1')
K, T = ci.CursorKind, ci.TypeKind


def name_all(kinds, other):
    """The binding stumbles over what it has no name for, such as concepts."""
    known = kinds.from_id

    def from_id(number):
        try:
            return known(number)
        except ValueError:
            return other
    kinds.from_id = from_id


name_all(K, K.UNEXPOSED_DECL)
name_all(T, T.UNEXPOSED)

INCOMPLETE = -2  # the size of a class that is only named
# Templates that only need their argument's name.
HOLDERS = {'Ref', 'Weak', 'unique_ptr', 'shared_ptr', 'weak_ptr'}


def parse(headers, flags):
    text = ''.join(f'#include "{h}"\n' for h in headers)
    unit = ci.Index.create().parse('all.cpp', args=flags, unsaved_files=[('all.cpp', text)],
                                   options=ci.TranslationUnit.PARSE_SKIP_FUNCTION_BODIES)
    if any(d.severity >= ci.Diagnostic.Error for d in unit.diagnostics):
        # The compiler says it best: with the line, the place and its notes.
        done = subprocess.run([COMPILER, *flags, '-w', '-fsyntax-only', '-x', 'c++', '-'],
                              input=text, text=True, check=False)
        sys.exit(done.returncode or '\n'.join(map(str, unit.diagnostics)))
    return unit


real_path = functools.cache(os.path.realpath)  # library headers are reached through links


@functools.cache
def source(path):
    with open(path, 'rb') as f:
        return f.read()


# ---------------------------------------------------------------- declarations

def declarations(cursors):
    """All classes and enumerations among and below these."""
    for d in cursors:
        if d.kind == K.NAMESPACE and d.spelling not in ('describe', 'detail', ''):
            yield from declarations(d.get_children())
        elif d.kind in (K.CLASS_DECL, K.STRUCT_DECL) and d.is_definition() and not d.is_anonymous():
            if d.get_num_template_arguments() <= 0:
                yield d
                yield from declarations(d.get_children())
        elif d.kind == K.ENUM_DECL and d.is_definition() and d.spelling and not d.is_anonymous():
            yield d


def functions(cursors):
    """The free functions and constants among these."""
    for d in cursors:
        is_function = d.kind == K.FUNCTION_DECL and not d.spelling.startswith('operator')
        if is_function or (d.kind == K.VAR_DECL and d.type.is_const_qualified()):
            yield d


def full_name(cursor):
    names = []
    while cursor and cursor.kind != K.TRANSLATION_UNIT:
        names.append(cursor.spelling)
        cursor = cursor.semantic_parent
    return '::'.join(filter(None, reversed(names)))


def bases_of(cursor):
    return [b.type.get_canonical().get_declaration() for b in cursor.get_children() if b.kind == K.CXX_BASE_SPECIFIER]


def members(cursor):
    """What a class declares, with the members of its unnamed unions."""
    for d in cursor.get_children():
        if d.kind in (K.UNION_DECL, K.STRUCT_DECL) and ci.conf.lib.clang_Cursor_isAnonymousRecordDecl(d):
            yield from members(d)
        else:
            yield d


def fields(cursor):
    return [d for d in members(cursor) if d.kind in (K.FIELD_DECL, K.VAR_DECL) and d.spelling]


def methods(cursor):
    return [d for d in cursor.get_children()
            if d.kind == K.CXX_METHOD and not d.is_deleted_method() and not d.is_default_method()
            and not d.spelling.startswith('operator') and not d.type.get_canonical().is_function_variadic()
            and ci.conf.lib.clang_Type_getCXXRefQualifier(d.type) == 0]


def is_virtual(base):
    return ci.conf.lib.clang_isVirtualBase(base)


def is_thread_local(variable):
    return variable.tls_kind != ci.TLSKind.NONE


def is_public(member):
    return member.access_specifier in (ci.AccessSpecifier.PUBLIC, ci.AccessSpecifier.INVALID)  # or it is no member


def is_static(method):
    """Whether it is called without an object; so are free functions."""
    return method.kind == K.FUNCTION_DECL or method.is_static_method()


def is_interface(cursor):
    """Only pure methods and no data."""
    own = [d for d in cursor.get_children() if d.kind in (K.CXX_METHOD, K.FIELD_DECL)]
    return bool(own) and all(d.kind == K.CXX_METHOD and d.is_pure_virtual_method() for d in own)


def has_body(method):
    """Whether the body stands in the header. The parser skips bodies, which halves its time, and then does not know."""
    end = method.extent.end
    return method.is_definition() or bool(re.match(rb'[^;{]*\{', source(end.file.name)[end.offset:end.offset + 500]))


def has_default(parameter):
    return (any(c.kind.is_expression() for c in parameter.get_children())  # or it is the length of an array
            and '=' in [t.spelling for t in parameter.get_tokens()])


def needs_copy(variable):
    """Whether a constant has a value but no address: `static const int Most = 5;`."""
    return (variable.type.is_const_qualified() and any(c.kind.is_expression() for c in variable.get_children())
            and not {'constexpr', 'inline'} & {t.spelling for t in variable.get_tokens()})


# ---------------------------------------------------------------- types

def once_for_each_type(function):
    """Remembers the answers by the type's name. It is none while a type asks for itself."""
    known = {}

    def ask(type_):
        type_ = type_.get_canonical()
        name = type_.spelling
        if name not in known:
            known[name] = None
            known[name] = function(type_)
        return known[name]
    return ask


def pointee(type_):
    """The type behind references and pointers."""
    type_ = type_.get_canonical()
    while type_.kind in (T.LVALUEREFERENCE, T.RVALUEREFERENCE, T.POINTER):
        type_ = type_.get_pointee()
    return type_


def arguments_of(type_):
    """The types that an array, a function or a template's class is made of."""
    if type_.kind in (T.CONSTANTARRAY, T.INCOMPLETEARRAY):
        return [type_.element_type]
    if type_.kind == T.FUNCTIONPROTO:
        return [type_.get_result(), *type_.argument_types()]
    count = type_.get_num_template_arguments()
    types = [type_.get_template_argument_type(i) for i in range(max(count, 0))]
    return [t for t in types if t.kind != T.INVALID]


def template_of(type_):
    """The class template that a type is made from."""
    declaration = type_.get_declaration()
    if declaration.kind == K.CLASS_TEMPLATE:  # its arguments depend on those of another template
        return declaration
    if hasattr(ci.Cursor, 'specialized_template'):  # newer bindings
        template = declaration.specialized_template
    else:
        template = ci.conf.lib.clang_getSpecializedCursorTemplate(declaration)
    return template if template and template.kind == K.CLASS_TEMPLATE else None


@once_for_each_type
def only_named(type_):
    """The class that would have to be included before values of this type can be made; none when all is there."""
    type_ = pointee(type_)
    arguments = arguments_of(type_)
    if type_.kind == T.RECORD and not arguments and type_.get_size() == INCOMPLETE:
        return type_.get_declaration()
    if type_.get_declaration().spelling in HOLDERS:
        return None
    return next(filter(None, map(only_named, arguments)), None)


@once_for_each_type
def uncopyable(type_):
    """Whether a type can't be copied. Standard containers hide that of their items, records that of their fields."""
    if type_.kind == T.CONSTANTARRAY:
        return uncopyable(type_.element_type)
    declaration = template_of(type_) or type_.get_declaration()
    if type_.kind != T.RECORD or declaration.spelling in HOLDERS - {'unique_ptr'}:
        return False
    written = [d for d in declaration.get_children() if d.is_copy_constructor()]
    if any(d.is_deleted_method() for d in written):
        return True
    if declaration.kind == K.CLASS_TEMPLATE:
        is_own = written and not full_name(declaration).startswith('std::')  # and says so itself
        return not is_own and any(map(uncopyable, arguments_of(type_)))
    return not written and any(map(uncopyable, parts_of(declaration)))


@once_for_each_type
def unmakeable(type_):
    """Whether to make or end an object here would take a class that is only named: it owns one by a unique_ptr."""
    declaration = type_.get_declaration()
    if declaration.spelling == 'unique_ptr':
        return bool(only_named(arguments_of(type_)[0]))
    if type_.kind != T.RECORD or declaration.spelling in HOLDERS:
        return False
    elsewhere = {d.kind for d in declaration.get_children() if d.kind in (K.CONSTRUCTOR, K.DESTRUCTOR)
                 and not d.is_default_method() and not has_body(d)}
    return len(elsewhere) < 2 and any(map(unmakeable, parts_of(declaration)))


def parts_of(cursor):
    return [d.type for d in members(cursor) if d.kind == K.FIELD_DECL] + [b.type for b in bases_of(cursor)]
